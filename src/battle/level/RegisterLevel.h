/*
 * Declares the function that adds the battle level's component classes to a Types object.
 */
#pragma once

class Types;

void RegisterLevel(Types&);
