/*
 * Declares the call that adds the world screens' components to Types.
 */
#pragma once

class Types;

void RegisterWorlds(Types&);
