#pragma once

class Types;

/// What content may place in the world to be seen.
void RegisterDraw(Types&);
