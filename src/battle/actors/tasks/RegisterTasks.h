/*
 * Declares the function that adds the task types to a registry.
 */
#pragma once

class Types;

void RegisterTasks(Types&);
