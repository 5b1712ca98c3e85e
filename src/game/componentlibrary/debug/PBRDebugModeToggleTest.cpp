#include "game/componentlibrary/debug/PBRDebugModeToggle.h"

#include <gtest/gtest.h>

#include "engine/app/FrameLoop.h"
#include "engine/render/Shader.h"
#include "engine/ui/Fingers.h"
#include "game/graphics/GlobalShaderDefines.h"

namespace lumaro {

TEST(PBRDebugModeToggle, ATapShowsTheNextViewAndALongOneSwitches) {
  SceneObject::Create("Toggle")->AddComponent<pbr::PBRDebugModeToggle>();
  auto view = [] { return Shader::Globals().Get<int>(ShaderDebugMode()); };
  auto isOn = [] { return std::ranges::find(Shader::Keywords(), "_DEBUG") != Shader::Keywords().end(); };
  auto hold = [](float seconds) {
    Fingers::Tell(0, /*down=*/true, {10, 10});
    FrameLoop::Tick(0.01f);
    FrameLoop::Tick(seconds);
    Fingers::Tell(0, /*down=*/false, {10, 10});
    FrameLoop::Tick(0.01f);
  };
  for (int next : {1, 2, 3, 4, 5, 6, 7, 0}) {
    hold(0.1f);
    EXPECT_EQ(view(), next);
  }
  EXPECT_FALSE(isOn());
  hold(2.5f);
  EXPECT_TRUE(isOn());
  EXPECT_EQ(view(), 0);
}

}  // namespace lumaro
