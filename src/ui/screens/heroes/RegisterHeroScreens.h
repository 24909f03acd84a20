/*
 * Declares the call that adds the heroes' screens to Types.
 */
#pragma once

/* A reference needs no full definition. */
class Types;

void RegisterHeroScreens(Types&);
