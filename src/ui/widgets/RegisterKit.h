/*
 * Declares the call that registers the widget kit; a reference needs no full Types.
 */
#pragma once

class Types;

void RegisterKit(Types&);
