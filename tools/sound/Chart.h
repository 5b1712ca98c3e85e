#pragma once
#include <string>
#include <vector>

#include "Score.h"

// A note that the player plays. Its beats include the song's swing.
struct ChartNote {
  struct Point {
    double beat = 0;
    int lane = 0;
  };
  std::vector<Point> points;  // one point for a tap; a hold ends at its last point
  char flick = 0;             // ^ v < > at the end of the note; 0: no flick
  bool star = false;

  double Beat() const { return points.front().beat; }
  bool IsTap() const { return points.size() == 1; }
  bool Bends() const;  // true if the note changes lanes
};

// Returns the notes of the chart "normal", "hard" or "pro", in order. Returns an empty list if the song has no such
// chart.
std::vector<ChartNote> ReadChart(const Score& score, const std::string& name);

// Returns one line for each note: beat, lane, kind, length, direction, further points of a note that changes lanes, and
// "star".
std::string ChartText(const Score& score, const std::string& name, const std::vector<ChartNote>& notes);
