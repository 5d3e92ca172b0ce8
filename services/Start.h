#pragma once

/// Before the first scene: the clock, the store, and the objects of the services that stay for the whole run.
void StartServices();
