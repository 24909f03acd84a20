/*
 * Declares the function that registers the tutorial's types; `Types` needs no include here.
 */
#pragma once

class Types;

void RegisterTutorial(Types&);
