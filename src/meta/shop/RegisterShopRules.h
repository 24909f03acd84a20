/*
 * Declares the function that adds the shop's types to a `Types`.
 */
#pragma once

class Types;

void RegisterShopRules(Types&);
