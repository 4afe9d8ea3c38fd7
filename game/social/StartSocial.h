#pragma once

// Lets the lobby open tasks, tracks, the world chat and profiles.
void StartSocial();
