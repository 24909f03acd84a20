/*
 * Declares the function that adds the popups' components to a table of types.
 */
#pragma once

class Types;

void RegisterPopups(Types&);
