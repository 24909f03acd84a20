/*
 * Declares the function that adds sound types to a Types registry.
 */
#pragma once

class Types;

void RegisterSound(Types&);
