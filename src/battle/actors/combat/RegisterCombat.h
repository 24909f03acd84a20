/*
 * Declares the function that adds combat component types to a Types.
 */
#pragma once

class Types;

void RegisterCombat(Types&);
