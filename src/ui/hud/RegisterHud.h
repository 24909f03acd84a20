/*
 * Declares the function that adds HUD components to a Types.
 */
#pragma once

class Types;

void RegisterHud(Types&);
