#pragma once

// Lets the lobby reveal rewards, show the rates of boxes and lead to a gacha.
void StartGacha();
