#include "game/startup/boot/CompanyLogoScreen.h"

#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/loop/FrameLoop.h"
#include "game/ui/motion/MotionFeature.h"

namespace lumaro {

class CompanyLogoScreenTest : public testing::Test {
 protected:
  // The partner's logo takes two seconds, and the company's logo one.
  void SetUp() override {
    RegisterEngineComponents();
    MotionFeature::RegisterTypes();
    RegisterComponents<CompanyLogoScreen>();
    std::vector<TemplateProblem> problems;
    SceneObject* original = ObjectTemplate::Read(
        R"({"rect": {}, "components": [{"type": "CanvasGroup"},
              {"type": "CompanyLogoScreen", "fields": {"partnerAnim": "@Partner", "anim": "@Maker"}}],
            "children": [
              {"name": "Partner", "components": [{"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"},
                "Steps": [{"Target": "@.", "Duration": 2, "actions": [{"type": "UIAnimFadeAction"}]}]}}]},
              {"name": "Maker", "components": [{"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"},
                "Steps": [{"Target": "@.", "Duration": 1, "actions": [{"type": "UIAnimFadeAction"}]}]}}]}]})",
        "logo", problems);
    ASSERT_TRUE(problems.empty()) << problems[0].message;
    screen = Instantiate(*original)->GetComponent<CompanyLogoScreen>();
  }
  float SecondsOf(Task<> animation) {
    screen->StartCoroutine(std::move(animation));
    float seconds = 0;
    for (; !screen->Complete() && seconds < 10; seconds += 0.02f) FrameLoop::Tick(0.02f);
    return seconds;
  }

  CompanyLogoScreen* screen = nullptr;
};

TEST_F(CompanyLogoScreenTest, PlayBeginsWithThePartnersLogo) { EXPECT_NEAR(SecondsOf(screen->Play()), 3, 0.2); }

TEST_F(CompanyLogoScreenTest, APartnerThatStartUpHasShownIsNotShownAgain) {
  ASSERT_TRUE(screen->HasPartnerAnim());
  EXPECT_NEAR(SecondsOf(screen->PlayPartnerAnim()), 2, 0.2);
  EXPECT_NEAR(SecondsOf(screen->Play()), 1, 0.2);
}

}  // namespace lumaro
