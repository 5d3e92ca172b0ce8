#pragma once

/// Call after the services and before the first scene: creates the managers that persist across scenes.
void StartGame();
