/*
 * Declares the function that registers the menu's components.
 */
#pragma once

/* Passed only by reference, so no definition is needed. */
class Types;

void RegisterMenu(Types&);
