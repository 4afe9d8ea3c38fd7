#pragma once

// Gives the lobby its purchase service, and its commands their way into shop and cashier.
void StartShop();
