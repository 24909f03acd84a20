/*
 * Declares the function that adds the claim screens' components to a Types.
 */
#pragma once

class Types;

void RegisterClaims(Types&);
