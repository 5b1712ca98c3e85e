// Prints the options of ./play. This program is built in seconds, because it does not contain the game.
#include <cstdio>

#include "game/LaunchOptions.h"

int main() { std::fputs(lumaro::LaunchOptions::Help().c_str(), stdout); }
