#pragma once

class Types;

/// What the game's own screens are made of.
void RegisterGameUi(Types&);
