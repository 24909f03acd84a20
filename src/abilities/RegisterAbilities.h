#pragma once

class Types;

/// What content may name of the fighters' abilities.
void RegisterAbilities(Types&);
