/*
 * Declares the function that adds the reward screens' components to a table of types.
 */
#pragma once

class Types;

void RegisterRewardScreens(Types&);
