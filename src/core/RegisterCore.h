/*
 * Declares the function that adds the core types to a registry.
 */
#pragma once

class Types;

void RegisterCore(Types&);
