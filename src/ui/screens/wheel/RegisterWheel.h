/*
 * Declares the function that registers the ability wheel's component types.
 */
#pragma once

class Types;

void RegisterWheel(Types&);
