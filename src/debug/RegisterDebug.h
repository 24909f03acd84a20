/*
 * Declares the function that adds the debug components to a registry.
 */
#pragma once

class Types;

void RegisterDebug(Types&);
