#pragma once
#include "engine/app/ScriptedServices.h"
#include "engine/ui/Canvas.h"
#include "game/frontend/social/SocialScreen.h"
#include "game/services/news/NewsGameForTests.h"

namespace lumaro {

// Starts the complete game with the news of the demo. The tests can open the news tab and tap links.
class FrontendNewsTest : public NewsTest {
 protected:
  void SetUp() override {
    NewsTest::SetUp();
    PlatformServices::Current().urlOpener = std::make_unique<ScriptedUrlOpener>();
  }
  static const auto& Opened() { return As<ScriptedUrlOpener>(PlatformServices::Current().urlOpener.get())->opened; }

  void OpenNewsTab() {
    Tap("Tabs/Friends");
    Tap("Parts/News");
  }
  static std::string Rows() {
    std::string rows;
    for (SceneObject* row : FindAll("Below"))
      if (row->GetComponentInParent<SocialScreen>()) rows += Concat("[", Read(*row), "]");
    return rows;
  }
  // Taps the first link of the text, at the point nearest to the text's centre.
  void TapLinkIn(const SceneObject& text) {
    const Label& label = *text.GetComponent<Label>();
    const Ref<Camera> camera = text.GetComponentInParent<Canvas>()->RootCanvas()->PointerCamera();
    const Vec2 middle = Finger::MiddleOf(text);
    std::vector<Vec2> hits;
    for (float y = -96; y < 96; y += 8) {
      for (float x = -512; x < 512; x += 16)
        if (label.LinkAt(middle + Vec2{x, y}, camera) >= 0) hits.push_back({x, y});
    }
    ASSERT_FALSE(hits.empty());
    const Vec2 nearest = std::ranges::min(hits, {}, [](Vec2 offset) { return offset.Length(); });
    for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
      Finger::Touch(phase, middle + nearest);
      Wait(0.05f);
    }
  }
};

}  // namespace lumaro
