/*
 * Lets callers register the shop's components without including their headers.
 */
#pragma once

class Types;

void RegisterShopScreens(Types&);
