#pragma once

class Types;

void RegisterAbilityHud(Types&);
