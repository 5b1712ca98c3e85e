/*
 * Prepares the liquid background by building its mesh and baking the song's gradient into a
 * texture one pixel high for the material.
 */
#include "game/rhythmgame/surroundings/background/RhythmGameLiquidGradientBackground.h"

#include "art/Papers.h"
#include "engine/render/Material.h"
#include "engine/render/Texture2D.h"
#include "game/config/values/SongExtensions.h"

namespace lumaro {

void RhythmGameLiquidGradientBackground::Setup(Vec3 size, Vec2 radialCenterFraction, const config::SongTemplate* song) {
  // The mesh only defines the area and the transparency. The texture contains the colours.
  if (gradientMesh) gradientMesh->CreateMesh(size, Gradient{{{{}, 0}}, {{0, 0}}}, radialCenterFraction);
  if (!BgRenderer || !BgRenderer->SharedMaterial()) return;
  const Gradient colors = SongExtensions::GetColorGradientInGame(song);
  Ref<Texture2D> texture = Texture2D::Create(GradTexWidth, 1);
  // Dividing by 31 instead of 32 makes the last pixel sample exactly 1, so both ends of the
  // gradient are included.
  for (int i = 0; i < GradTexWidth; ++i)
    texture->Pixels()[i] = Packed(colors.Evaluate(static_cast<float>(i) / (GradTexWidth - 1)));
  texture->Apply();
  BgRenderer->SharedMaterial()->SetMainTexture(texture);
}

}  // namespace lumaro
