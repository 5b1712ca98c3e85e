// Reads the game's command line. Each line of the input is a word.
#include "core/testing/Fuzz.h"
#include "game/LaunchOptions.h"

using namespace lumaro;

void Prepare(FuzzSeeds& seeds) {
  seeds.Add(
      "--size\n540x960\n--robot\n--accuracy\n0.5\n--date\n2026-12-26\n--start\nAutoPlay\n--endpoint\n127.0.0.1:8000");
}

void Try(FuzzInput input) {
  std::vector<std::string> words{""};
  for (const char letter : TextOf(input)) {
    if (letter == '\n') words.emplace_back();
    else words.back() += letter;
  }
  LaunchOptions::Read(words);
}
