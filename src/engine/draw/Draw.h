#pragma once

class Types;

/// Registers the visible components and assets that content may use.
void RegisterDraw(Types&);
