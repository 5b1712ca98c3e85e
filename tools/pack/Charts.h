#pragma once
#include <string>
#include <vector>

#include "ContentSources.h"

// The notes of a song in the game's format. It reads the text of the sound maker, which has one line for each note:
//   beat lane kind length direction [beats:lane ...] [star]
class PackedChart {
 public:
  PackedChart(const std::string& text, std::string from);

  // After this many hits without a mistake, points are multiplied by this factor.
  struct StreakMilestone {
    int hits = 0;
    float multiplier = 1;
  };
  // The points for the best judgement.
  struct Points {
    int hit = 0;
    int holdBeat = 0, laneChangeBeat = 0;  // a beat within a held note that stays on its lane, and in one that does not
    double laneChangeStep = 1;             // how many beats lie between those of a note that changes lanes
    std::vector<StreakMilestone> milestones = {};
  };
  // Returns the highest possible score, without the stars.
  int MostPoints(const Points& best) const;

  // Returns why this chart is not hard enough for experts, who already know the other one. Empty: it is.
  std::string TooEasyAfter(const PackedChart& basic, double beatsPerMinute) const;

  // Returns the first note that two thumbs cannot play, whichever thumb plays which note. Empty: they can play all.
  std::string TooHardForThumbs(double beatsPerMinute, int beatsInBar = 4) const;

  // The results follow shortly after the last note. Returns how much music they would cut off, if it is too much.
  std::string EndsTooEarly(double songSeconds, double beatsPerMinute) const;

  bool HasLaneChanges() const;
  Json Interactions() const;
  Json Stars() const;

  std::vector<std::string> mistakes;  // notes that the game could not play

 private:
  struct Point {
    double beat = 0;
    int lane = 0;
  };
  struct Note {
    std::vector<Point> points;  // one point for a tap
    std::string flick;          // the direction, or an empty text
    bool changesLane = false, hasStar = false;
    double Start() const { return points.front().beat; }
    double End() const { return points.back().beat; }
    double LaneAt(double beat) const;  // between two lanes while the note changes from one to the other
  };
  void ReadLine(const std::string& line);
  void CheckOrder();

  std::string from;
  std::vector<Note> notes;
};
