/*
 * Declares the registration of the bars, which RegisterKit calls.
 */
#pragma once

class Types;

void RegisterBars(Types&);
