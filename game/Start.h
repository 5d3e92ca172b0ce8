#pragma once

/// Before the first scene, after the services: what the game keeps going through all of them.
void StartGame();
