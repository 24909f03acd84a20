/*
 * Declares the call that enters the online types in a registry.
 */
#pragma once

class Types;

void RegisterOnline(Types&);
