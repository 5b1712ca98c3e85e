#pragma once
#include <string>
#include <vector>

#include "ContentSources.h"

// The notes of a song as the game stores them, made from the sound maker's text, one line for each:
//   beat lane kind length direction [beats:lane ...] [star]
class PackedChart {
 public:
  PackedChart(const std::string& text, std::string from);

  // How the multiplier grows: from so many hits without a fault, so many times the points.
  struct StreakMilestone {
    int hits = 0;
    float multiplier = 1;
  };
  // What a run without a fault earns, the stars not counted.
  int MostPoints(const std::vector<StreakMilestone>& milestones) const;

  bool HasLaneChanges() const;
  Json Interactions() const;
  Json Stars() const;

  std::vector<std::string> mistakes;  // what the game could not play

 private:
  struct Point {
    double beat = 0;
    int lane = 0;
  };
  struct Note {
    std::vector<Point> points;  // one for a tap
    std::string flick;          // the direction; empty for none
    bool changesLane = false, hasStar = false;
    double Start() const { return points.front().beat; }
    double End() const { return points.back().beat; }
  };
  void ReadLine(const std::string& line);
  void CheckOrder();

  std::string from;
  std::vector<Note> notes;
};
