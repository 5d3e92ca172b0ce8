#pragma once

/// Call before the first scene: starts the server time and the services, and creates their persistent objects.
void StartServices();
