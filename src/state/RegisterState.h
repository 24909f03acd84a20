/*
 * Declares the function that registers the types of the state.
 */
#pragma once

class Types;

void RegisterState(Types&);
