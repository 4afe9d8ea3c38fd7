#pragma once

// Lets the lobby and the avatar step play stories.
void StartStory();
