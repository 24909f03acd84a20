/*
 * Declares the function that adds the label components to a Types object.
 */
#pragma once

class Types;

void RegisterLabels(Types&);
