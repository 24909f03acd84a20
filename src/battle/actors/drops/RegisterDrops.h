/*
 * Declares the function that adds the drop components to `Types`.
 */
#pragma once

class Types;

void RegisterDrops(Types&);
