#pragma once

// Lets the folders below open a piece's detail and the lists of pieces.
void StartEquipment();
