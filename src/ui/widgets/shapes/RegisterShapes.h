/*
 * Declares the registration of the shape components in a `Types`.
 */
#pragma once

class Types;

void RegisterShapes(Types&);
