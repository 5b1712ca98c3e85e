#pragma once
#include <string>
#include <vector>

#include "Score.h"

// A note for the player's fingers. Beats are those that are heard, swing included.
struct ChartNote {
  struct Point {
    double beat = 0;
    int lane = 0;
  };
  std::vector<Point> points;  // one for a tap; a hold ends with its last
  char flick = 0;             // ^ v < >, at its end
  bool star = false;

  double Beat() const { return points.front().beat; }
  bool IsTap() const { return points.size() == 1; }
  bool Bends() const;  // changes lanes on the way
};

// The notes of "normal", "hard" or "pro", in the order of playing; none when the score has no such chart.
std::vector<ChartNote> ReadChart(const Score& score, const std::string& name);

// One line for each note: beat lane kind length direction, for a switch its further points, and "star".
std::string ChartText(const Score& score, const std::string& name, const std::vector<ChartNote>& notes);
