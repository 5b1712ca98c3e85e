/*
 * Turns the chart lines of a score into the notes that the player plays, and writes such notes out
 * as text. ReadChart goes through the sections in the order of the form, adds up their beats to
 * place each sign in the song, and lets Slide extend the note read last. It sorts the notes only
 * after all lines are read, and PutStars then relies on that order.
 */
#include "Chart.h"

#include <algorithm>
#include <cstdio>
#include <sstream>
#include <tuple>

namespace {

// Written as beat:lane, a hold with the points 0:1 2:1 that slides to lane 3 at beat 2.5 becomes
// 0:1 2.5:3, plus an end point if the sign is longer than one step.
void Slide(ChartNote& held, const Sign& sign, double at, double end) {
  const auto& points = held.points;
  const bool wasStill = points.size() > 1 && points.back().lane == points[points.size() - 2].lane;
  if (wasStill) held.points.pop_back();  // the hold changes lanes here, so the last point is not needed
  held.points.push_back({at, sign.digit});
  if (sign.flick) held.flick = sign.flick;
  if (sign.length > sign.step) held.points.push_back({end, sign.digit});
}

// Puts a star on the last tap or hold before the start of each star bar.
void PutStars(const Score& score, std::vector<ChartNote>& notes) {
  std::istringstream bars(score.Text("stars"));
  for (double bar = 0; bars >> bar;) {
    // With 4 beats in a bar, bar 5 accepts notes before beat 16.1, so a note on its first beat
    // counts too.
    auto last = std::find_if(notes.rbegin(), notes.rend(), [&](const ChartNote& note) {
      return note.Beat() < (bar - 1) * score.BeatsInBar() + 0.1 && (!note.flick || !note.IsTap());
    });
    if (last != notes.rend()) last->star = true;
  }
}

// Gives at most six significant digits without trailing zeros, so 1.50 becomes "1.5".
std::string Short(double number) {
  char text[32];
  return {text, static_cast<std::size_t>(std::snprintf(text, sizeof text, "%g", number))};
}

}  // namespace

bool ChartNote::Bends() const {
  return std::any_of(
      points.begin(), points.end(), [&](const Point& point) { return point.lane != points.front().lane; });
}

std::vector<ChartNote> ReadChart(const Score& score, const std::string& name) {
  const Swing swing(score);
  std::vector<ChartNote> notes;
  double start = 0;
  for (const std::string& part : score.form) {
    const Section& section = score.Find(part);
    // A section without a "pro" line uses the "hard" line.
    const bool differs = section.lines.contains(name) || name != "pro";
    // This choice covers both hands: without a "pro" line, a "pro2" line is not read either.
    const std::string own = differs ? name : "hard";
    for (const std::string& hand : {own, own + "2"})
      for (const Sign& sign : section.ReadLine(hand)) {
        // Uses the position of the last dash as the end.
        const double at = swing(start + sign.at), end = swing(start + sign.at + sign.length - sign.step);
        if (sign.slide && !notes.empty()) {
          Slide(notes.back(), sign, at, end);
          continue;
        }
        notes.push_back({{{at, sign.digit}}, sign.flick});
        if (sign.length > sign.step) notes.back().points.push_back({end, sign.digit});
      }
    start += section.Beats();
  }
  // std::sort may swap notes that compare equal, so the lane and the end decide between notes on
  // the same beat.
  std::sort(notes.begin(), notes.end(), [](const ChartNote& a, const ChartNote& b) {
    return std::tuple(a.Beat(), a.points[0].lane, a.points.back().beat) <
           std::tuple(b.Beat(), b.points[0].lane, b.points.back().beat);
  });
  PutStars(score, notes);
  return notes;
}

std::string ChartText(const Score& score, const std::string& name, const std::vector<ChartNote>& notes) {
  std::string text =
      "// " + score.Text("song") + ", " + name + ": beat lane kind length direction; 'star' marks a star\n";
  for (const ChartNote& note : notes) {
    // A hold with a flick is still a "hold", and the flick shows only in the direction.
    const char* kind = note.Bends() ? "switch" : !note.IsTap() ? "hold" : note.flick ? "flick" : "tap";
    const char* direction =
        note.flick == '^'   ? "up"
        : note.flick == 'v' ? "down"
        : note.flick == '<' ? "left"
        : note.flick == '>'
            ? "right"
            : "-";
    text += Short(note.Beat()) + " " + std::to_string(note.points[0].lane) + " " + kind + " " +
            Short(note.points.back().beat - note.Beat()) + " " + direction;
    // Without a flick, the points 4:2, 5:3 and 6:3 give "4 2 switch 2 - 1:3 2:3".
    if (note.Bends())
      for (std::size_t i = 1; i < note.points.size(); ++i)
        text += " " + Short(note.points[i].beat - note.Beat()) + ":" + std::to_string(note.points[i].lane);
    text += note.star ? " star\n" : "\n";
  }
  return text;
}
