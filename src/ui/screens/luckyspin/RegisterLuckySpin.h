/*
 * Declares the one function that registers the wheel's types.
 */
#pragma once

class Types;

void RegisterLuckySpin(Types&);
