#pragma once

class Types;

void RegisterAbilities(Types&);
