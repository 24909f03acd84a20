/*
 * Declares the function that registers the types of the level-end screens.
 */
#pragma once

class Types;

void RegisterLevelEnd(Types&);
