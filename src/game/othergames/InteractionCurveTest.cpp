#include "game/othergames/InteractionCurve.h"

#include <gtest/gtest.h>

namespace lumaro {

namespace {

TEST(InteractionCurve, OnlyBendyHoldsBend) {
  DrovikRoot root;
  const auto note = New<config::InteractionData>(root);
  note->InteractionType = config::InteractionType::Tap;
  EXPECT_FALSE(GetAnimationCurve(*note));
  note->InteractionType = config::InteractionType::BendyHold_Deprecated;
  note->BendyHoldInteractionData = New<config::BendyHoldInteractionData>(root);
  for (float beat : {8, 10}) {
    auto point = New<config::InteractionPoint>(root);
    point->BeatOffset = beat;
    note->BendyHoldInteractionData->InteractionPoints.Add(point);
  }
  EXPECT_EQ(GetAnimationCurve(*note)->keys.at(1).time, 10);
}

}  // namespace

}  // namespace lumaro
