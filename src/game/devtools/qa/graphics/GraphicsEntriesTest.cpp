/*
 * Checks that pressing entries of the console's Graphics menu changes what VantorFeatureScaling
 * reports. The watched settings are joined into one string, which is read before and after a
 * press. Just a difference is required, so the test names no expected values.
 */
#include "game/graphics/VantorFeatureScaling.h"
#include "game/robot/GameForTests.h"
#include "model/config/graphics.h"

namespace lumaro {

namespace {

using GraphicsEntriesInGame = GameTest;

TEST_F(GraphicsEntriesInGame, EachPressOverridesTheNextValue) {
  const auto& scaling = Ask<VantorFeatureScaling>();
  auto describe = [&] {
    return Concat(
        EnumName(scaling.TextureQuality()), " ", EnumName(scaling.AnisotropicTextures()), " ",
        EnumName(scaling.AntiAliasing()), " ", EnumName(scaling.VSync()), " ", EnumName(scaling.WhizzbangLevel()), " ",
        scaling.GameTrackEqualizersActive(), scaling.GameHUDEqualizersActive(), scaling.GameTrackVFXActive(),
        scaling.GameTileVFXActive(), scaling.GameLowPolyWavesEnabled(), " ", scaling.ScalingFPS(), " ",
        scaling.MinimumFrameTime());
  };
  for (const char* entry :
       {"Texture quality", "Anisotropic textures", "Anti-aliasing", "VSync", "Effects", "Track equaliser",
        "HUD equaliser", "Track effects", "Note effects", "Waves", "Frames a second", "Shortest tick of a song, s"}) {
    // Read again for each entry, because the loop doesn't undo the overrides of earlier presses.
    const std::string before = describe();
    PressEntry(Concat("Graphics/", entry), 0.1f);
    EXPECT_NE(describe(), before) << entry;
  }
}

}  // namespace

}  // namespace lumaro
