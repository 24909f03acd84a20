/*
 * Declares the function that adds the hero's components to a type registry.
 */
#pragma once

class Types;

void RegisterHero(Types&);
