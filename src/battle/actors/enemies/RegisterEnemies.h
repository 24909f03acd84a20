/*
 * Declares the function that adds the enemy components to a registry.
 */
#pragma once

class Types;

void RegisterEnemies(Types&);
