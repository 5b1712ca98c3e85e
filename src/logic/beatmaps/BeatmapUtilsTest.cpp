#include <gtest/gtest.h>

#include "logic/beatmaps/BeatmapUtils.h"

namespace lumaro::logic {
namespace {

Ptr<InteractionData> Hold(float start, float end) {
  auto note = New<InteractionData>();
  note->InteractionType = config::InteractionType::Drag;
  note->DragInteractionData = New<config::DragInteractionData>();
  for (float beat : {start, end}) {
    auto point = New<InteractionPoint>();
    point->BeatOffset = beat;
    note->DragInteractionData->InteractionPoints.Add(point);
  }
  return note;
}

TEST(BeatmapUtils, CountsTheWholeBeatsInsideAHold) {
  EXPECT_EQ(GetNumIntermediateBeats(*Hold(0.5f, 3.5f)), 3);
  EXPECT_EQ(GetNumIntermediateBeats(*Hold(1, 3)), 1);
  EXPECT_EQ(GetNumIntermediateBeats(*Hold(1.2f, 1.8f)), 0);
}

TEST(BeatmapUtils, FindsTheExtentOfNotesInAnyOrder) {
  Interactions notes;
  EXPECT_EQ(GetFirstInteractionOffset(notes), std::numeric_limits<float>::max());
  EXPECT_EQ(GetLastInteractionOffset(notes), 0);
  notes.Add(Hold(4, 9.25f));
  notes.Add(Hold(1.5f, 2));
  EXPECT_EQ(GetFirstInteractionOffset(notes), 1.5f);
  EXPECT_EQ(GetLastInteractionOffset(notes), 9.25f);
  EXPECT_EQ(GetLengthInBeats(notes), 10);
  EXPECT_EQ(GetLogString(&notes[0]), "hold");
}

}  // namespace
}  // namespace lumaro::logic
