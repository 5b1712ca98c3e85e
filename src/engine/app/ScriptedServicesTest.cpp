#include <gtest/gtest.h>

#include "engine/app/ScriptedServices.h"
#include "engine/loop/FrameLoop.h"

namespace engine {

TEST(ScriptedServices, AnAdIsLoadedShownAndPaid) {
  static Static<std::string> story;
  Ads& ads = *PlatformServices::Current().ads;
  Ads::Events events;
  events.loaded = {[](std::string) { *story += "loaded "; }};
  events.displayed = {[](std::string) { *story += "displayed "; }};
  events.rewarded = {[](std::string, bool) { *story += "rewarded "; }};
  events.hidden = {[](std::string) { *story += "hidden "; }};
  events.displayFailed = {[](std::string, int) { *story += "failed "; }};
  ads.SetEvents(AdFormat::Rewarded, events);
  ads.Show(AdFormat::Rewarded, "unit", "shop");
  ads.Load(AdFormat::Rewarded, "unit");
  EXPECT_EQ(*story, "");
  FrameLoop::Tick(0.1f);
  EXPECT_EQ(*story, "failed loaded ");
  ads.Show(AdFormat::Rewarded, "unit", "shop");
  EXPECT_FALSE(ads.IsReady(AdFormat::Rewarded, "unit"));
  FrameLoop::Tick(0.1f);
  FrameLoop::Tick(0.1f);
  EXPECT_EQ(*story, "failed loaded displayed rewarded hidden ");
}

}  // namespace engine
