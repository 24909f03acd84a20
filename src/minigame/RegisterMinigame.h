/*
 * Declares the function that adds the mini-game's types to a registry.
 */
#pragma once

class Types;
void RegisterMinigame(Types&);
