/*
 * Declares the function that registers the gear tab's components with Types.
 */
#pragma once

class Types;

void RegisterGearScreens(Types&);
