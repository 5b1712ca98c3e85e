#include "game/rhythmgame/visuals/track/TrackAccuracyTargetView.h"

#include "core/math/Mix.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "game/config/values/Colours.h"
#include "game/config/values/SongExtensions.h"
#include "game/config/values/VantorGameConfigExtensions.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/ScoringData.h"
#include "game/rhythmgame/track/ITrackCreator.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"
#include "model/imagestreaming.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

using Extensions = VantorGameConfigExtensions;

void TrackAccuracyTargetView::Setup(const PopulationData& data) {
  if (!original)
    original = {perfectTargetZoneSprite->Sprite(), indentationAreaSprite->Sprite(),
                perfectZoneTextSprite ? perfectZoneTextSprite->Sprite() : nullptr, perfectTargetZoneSprite->Tint()};
  populationData = data;
  papers.reset();
  SetupSprites();
  UpdateSprites();
  UpdateBottomBgMesh();
}

void TrackAccuracyTargetView::BeatmapInstanceChanged(BeatmapInstance* beatmapInstance) {
  populationData.BeatmapInstance = beatmapInstance;
  papers.reset();
  indentationAreaSprite->SetTint(GetIndentationAreaSpriteTint());
  UpdateSprites();
}

// ---- Sizes

float TrackAccuracyTargetView::IndentHeight() const {
  const ITrackCreator& creator = *populationData.TrackSplineData->TrackCreator;
  return populationData.TrackSplineBeatmapData->LaneWidth * creator.InteractionVisualAreaHeightToWidthRatio() *
         indentHeightMultipler;
}

float TrackAccuracyTargetView::SpeedOfNotes() const {
  const TrackSplineData& track = *populationData.TrackSplineData;
  const float modifier =
      populationData.BeatmapInstance
          ? populationData.BeatmapInstance->GetTimeToTravelBetweenVisibleAndPerfectModifier(0)
          : 1;
  const float seconds = modifier * populationData.TrackSplineBeatmapData->DefaultTimeForBeatBetweenVisibleAndPerfect;
  return track.Spline.TotalLength() * (track.SplineProgressOfPerfect - track.SplineProgressOfVisibleStart) / seconds;
}

// Returns how far a note moves during the time window for a good judgement. The track defines a minimum and a maximum
// height. If they contradict each other, the minimum is used.
float TrackAccuracyTargetView::BarHeight(float speed) const {
  const TrackSplineData& track = *populationData.TrackSplineData;
  const float areaModifier = populationData.BeatmapInstance ? populationData.BeatmapInstance->GetTapAreaModifier(0) : 1;
  const float share = ScoringData::GetMaximumFractionOfTargetAreaForDefaultScoreType(ScoreType::A, *gameConfig);
  float height = share * areaModifier * gameConfig->TopOfFunnelConfig->HitAreaDefaultTime * speed;
  if (track.PerfectZoneMaxPercentageOfIndent > 0)
    height = std::min(height, track.PerfectZoneMaxPercentageOfIndent * IndentHeight());
  if (track.PerfectZoneMinPercentageOfIndent > 0)
    height = std::max(height, track.PerfectZoneMinPercentageOfIndent * IndentHeight());
  return height + populationData.TrackSplineBeatmapData->LaneWidth * perfectZoneExtraHeightFractionOfLaneWidth;
}

// ---- Setup

void TrackAccuracyTargetView::PlaceAt(const Component* element, float splineProgress) const {
  if (element)
    populationData.TrackSplineData->PositionAndOrientTransformOnSpline(splineProgress, *element->Placement());
}

void TrackAccuracyTargetView::Resize(const Ref<RhythmGameSpriteElement>& element, float width, float height) const {
  if (!element) return;
  element->Initialise(populationData.TrackSplineData->PixelsPerUnit());
  element->Create(width, height);
  PlaceAt(element.get(), populationData.TrackSplineData->SplineProgressOfPerfect);
}

void TrackAccuracyTargetView::SetupSprites() {
  const TrackSplineData& track = *populationData.TrackSplineData;
  const float width = track.FullTrackWidth(), speed = SpeedOfNotes(), barHeight = BarHeight(speed),
              barWidth = width * perfectZoneFractionOfTrackWidth;
  perfectZoneBarHeightInSeconds = barHeight / speed;
  auto resizeGlow = [&](const Ref<RhythmGameSpriteElement>& glow, float glowWidth) {
    const float height = glow ? glow->GetHeightForWidth(glowWidth) / 2 : 0;
    Resize(glow, glowWidth, height);
    return height;
  };
  const float glowHeight = resizeGlow(intensityGlowSpriteMesh, width * intensityGlowTrackWidthFraction);
  // at the lower edge of the track
  PlaceAt(intensityGlowSpriteMesh.get(), 1 - glowHeight / 2 / track.Spline.TotalLength());
  resizeGlow(perfectBarIntensityGlowSpriteMesh, width * perfectBarIntensityGlowTrackWidthFraction);
  Resize(perfectBarGlossOverlaySpriteMesh, barWidth, barHeight);
  Resize(perfectZoneDeluxeOutlineSprite, barWidth, barHeight);
  if (perfectZoneDeluxeOutlineSprite) perfectZoneDeluxeOutlineSprite->SetShown(ShowDeluxeGoldSkin());

  LoadSkinTextures(
      [=, this] { Resize(indentationAreaSprite, width * indentFractionOfTrackWidth, IndentHeight()); },
      [=, this] {
        const float lineWidth = width * perfectZoneTextFractionOfTrackWidth;
        Resize(perfectZoneTextSprite, lineWidth, perfectZoneTextSprite->GetHeightForWidth(lineWidth));
      },
      [=, this] {
        Resize(perfectTargetZoneSprite, barWidth,
               keepPerfectTargetZoneImageAspect ? perfectTargetZoneSprite->GetHeightForWidth(barWidth) : barHeight);
      });
}

void TrackAccuracyTargetView::UpdateSprites() {
  if (!populationData.TrackSplineData) return;
  const float perfect = populationData.TrackSplineData->SplineProgressOfPerfect;
  auto below = [&](float slid) { return perfect + 0.5f * (1 - std::clamp(slid, 0.0f, 1.0f)); };
  const float zone = below(PerfectZoneLerpValue);
  for (const Ref<RhythmGameSpriteElement>& element :
       {perfectTargetZoneSprite, perfectZoneTextSprite, perfectZoneDeluxeOutlineSprite,
        perfectBarGlossOverlaySpriteMesh, perfectBarIntensityGlowSpriteMesh})
    PlaceAt(element.get(), zone);
  PlaceAt(perfectZoneText.get(), zone);
  for (const PerfectTextData& word : perfectZoneTextData) PlaceAt(word.textElement.get(), zone);
  PlaceAt(indentationAreaSprite.get(), below(PerfectZoneIndentLerpValue));
}

// ---- Skins

void TrackAccuracyTargetView::LoadSkinTextures(
    std::function<void()> whenIndentationIsThere, std::function<void()> whenLineIsThere,
    std::function<void()> whenTargetIsThere) {
  const Ptr<TrackSkin> skin = populationData.Skin ? populationData.Skin : New<TrackSkin>();
  // Some skins use these two pictures for notes and flames instead.
  if (Extensions::GetExtension_TrackSkin_PerfectIndentTextureUseType(gameConfig) ==
      eTrackSkinPerfectIndentTextureUseType::PerfectIndent)
    LoadSpriteTextureAndInit(indentationAreaSprite, skin->perfectIndentImage, skin->perfectIndentTexture(),
                             original->indentation, whenIndentationIsThere);
  if (Extensions::GetExtension_TrackSkin_PerfectLineTextureUseType(gameConfig) ==
      eTrackSkinPerfectLineTextureUseType::PerfectLine)
    LoadSpriteTextureAndInit(
        perfectZoneTextSprite, skin->perfectLineImage, skin->perfectLineTexture(), original->line, whenLineIsThere);
  LoadSpriteTextureAndInit(
      perfectTargetZoneSprite, skin->tapZoneImage, skin->tapZoneTexture(), original->target, whenTargetIsThere);
  indentationAreaSprite->SetTint(GetIndentationAreaSpriteTint());
  TintTargetZone(GetPerfectTargetZoneSpriteTint());
  SetupPerfectText();
}

void TrackAccuracyTargetView::SetupPerfectText() {
  const float pixelsPerUnit = populationData.TrackSplineData->PixelsPerUnit();
  const eTrackSkinPerfectTextType wanted = TrackSkinExtensions::GetPerfectTextType(populationData.Skin.get());
  if (perfectZoneText) perfectZoneText->Initialise(pixelsPerUnit);
  for (const PerfectTextData& word : perfectZoneTextData) {
    word.textElement->Initialise(pixelsPerUnit);
    word.textElement->SetShown(word.trackSkinPerfectTextType == wanted);
  }
  if (HasTextColor()) TintTexts(GetColorFromInt(populationData.Skin->perfectTxtColor));
}

void TrackAccuracyTargetView::LoadSpriteTextureAndInit(
    const Ref<RhythmGameSpriteElement>& element, const Ptr<StreamableImage>& image, assets::EngineAsset* asset,
    const Ref<Sprite>& fallback, std::function<void()> whenThere) {
  if (!element) return;
  ++loadingTrackSkinCounter;
  auto show = [=, this, skin = populationData.Skin](Ref<Texture> texture) {
    --loadingTrackSkinCounter;
    if (!element) return;  // the track was destroyed
    // Ignores a picture that arrives late and belongs to the previous skin.
    if (skin == populationData.Skin)
      element->SetSprite(
          texture ? SessionTrackSkinAssetLoader::ReplaceSpriteWithTexture(*element->Sprite(), texture) : fallback);
    whenThere();
  };
  if (skinAssetLoader) skinAssetLoader->LoadTextureOrNull(image, asset, {this, show});
  else show(nullptr);
}

void TrackAccuracyTargetView::RefreshSkin(const Ptr<TrackSkin>& skin, bool force) {
  if (!force && skin == populationData.Skin) return;
  RemoveInterestInPreviousSkin();
  populationData.Skin = skin;
  const float pixelsPerUnit = populationData.TrackSplineData->PixelsPerUnit();
  auto again = [=](const Ref<RhythmGameSpriteElement>& element) { return [=] { element->Initialise(pixelsPerUnit); }; };
  LoadSkinTextures(again(indentationAreaSprite), again(perfectZoneTextSprite), again(perfectTargetZoneSprite));
  UpdateBottomBgMesh();
}

void TrackAccuracyTargetView::RemoveInterestInPreviousSkin() {
  const Ptr<TrackSkin>& skin = populationData.Skin;
  if (!skin || !skinAssetLoader) return;
  if (Extensions::GetExtension_TrackSkin_PerfectIndentTextureUseType(gameConfig) ==
      eTrackSkinPerfectIndentTextureUseType::PerfectIndent)
    skinAssetLoader->RemoveInterestInImage(skin->perfectIndentImage);
  if (Extensions::GetExtension_TrackSkin_PerfectLineTextureUseType(gameConfig) ==
      eTrackSkinPerfectLineTextureUseType::PerfectLine)
    skinAssetLoader->RemoveInterestInImage(skin->perfectLineImage);
  skinAssetLoader->RemoveInterestInImage(skin->tapZoneImage);
  if (bottomBgMesh) skinAssetLoader->RemoveInterestInImage(skin->bottomBgImage);
}

void TrackAccuracyTargetView::UpdateBottomBgMesh() {
  if (!bottomBgMesh) return;
  bottomBgMesh->Owner()->SetActive(false);
  const bool isElsewhere =
      Extensions::GetExtension_TrackSkin_BottomBGTextureUseType(gameConfig) ==
      eTrackSkinBottomBGTextureUseType::BackgroundSurroundTexture;
  const Ptr<TrackSkin>& skin = populationData.Skin;
  if (isElsewhere || !skin || !skinAssetLoader) return;
  skinAssetLoader->LoadTextureOrNull(
      skin->bottomBgImage, skin->bottomBgTexture(),
      {this, [this, skin](Ref<Texture> texture) {
         if (skin == populationData.Skin) ShowBottomBg(texture);
       }});
}

void TrackAccuracyTargetView::ShowBottomBg(const Ref<Texture>& texture) {
  if (!texture || !bottomBgMesh) return;
  texture->wrap = TextureWrap::Clamp;
  bottomBgMesh->OwnMaterial()->SetMainTexture(texture);
  bottomBg = texture;
  FitBottomBg();
  bottomBgMesh->Owner()->SetActive(true);
}

// The background below the track is twice as wide as the screen. The player can resize the window during a song.
void TrackAccuracyTargetView::FitBottomBg() {
  if (!bottomBg || !bottomBgMesh || !populationData.Cam) return;
  constexpr float kDepth = 5;
  const Vec3 topRight = populationData.Cam->ViewportToWorldPoint({1, 1, kDepth}),
             bottomLeft = populationData.Cam->ViewportToWorldPoint({0, 0, kDepth});
  const float width = (topRight.x - bottomLeft.x) * 2,
              height = width * static_cast<float>(bottomBg->Height()) / static_cast<float>(bottomBg->Width());
  if (bottomBgMesh->Placement()->LocalScale().xy() == Vec2{width, height}) return;
  bottomBgMesh->Placement()->SetLocalScale({width, height, (topRight.z - bottomLeft.z) * 2});
  bottomBgMesh->Placement()->SetPosition({0, height / 2 - (topRight.y - bottomLeft.y), 0});
}

// ---- Colours

bool TrackAccuracyTargetView::HasTextColor() const {
  return populationData.Skin && populationData.Skin->perfectTxtColor != 0;
}

const liveopstrackskinconfig::LiveOpsTrackSkinSettings* TrackAccuracyTargetView::TrackSkinSettings() const {
  return trackSkinConfig ? trackSkinConfig->TrackSkinSettings.get() : nullptr;
}

bool TrackAccuracyTargetView::ShowDeluxeGoldSkin() const {
  const auto* settings = TrackSkinSettings();
  return populationData.UseDeluxeGoldSkin && settings && populationData.Skin &&
         populationData.Skin.get() == settings->defaultSkin();
}

void TrackAccuracyTargetView::GameStreakColorsChanged(const GameStreakColors& colors) {
  TintTargetZone(colors.perfectBarColor);
  TintTexts(HasTextColor() ? GetColorFromInt(populationData.Skin->perfectTxtColor) : colors.perfectBarTextColor);
}

void TrackAccuracyTargetView::TintTexts(Color color) {
  if (perfectZoneTextSprite) perfectZoneTextSprite->SetTint(color);
  if (perfectZoneText) perfectZoneText->SetTint(color);
  for (const PerfectTextData& word : perfectZoneTextData)
    if (word.trackSkinPerfectTextType == eTrackSkinPerfectTextType::Tintable) word.textElement->SetTint(color);
}

void TrackAccuracyTargetView::ChangeIntensityGlowSpriteTint(Color color) {
  if (intensityGlowSpriteMesh) intensityGlowSpriteMesh->SetTint(color);
}

std::array<const TrackAccuracyTargetView::TrackSkin*, 2> TrackAccuracyTargetView::SkinsToAsk() const {
  return {populationData.Skin.get(), TrackSkinSettings() ? TrackSkinSettings()->defaultPreviewSkin() : nullptr};
}

Color TrackAccuracyTargetView::GetPerfectTargetZoneSpriteTint() const {
  for (const TrackSkin* skin : SkinsToAsk())
    if (skin && !skin->StreakConfig.empty() && !skin->StreakConfig[0].PerfectBarColor.empty())
      return GetColorFromHexString(skin->StreakConfig[0].PerfectBarColor);
  return original->targetTint;
}

void TrackAccuracyTargetView::TintTargetZone(Color ofStreak) {
  streakColor = ofStreak;
  const bool hasSkinColor = populationData.Skin && !populationData.Skin->StreakConfig.empty();
  perfectTargetZoneSprite->SetTint(papers && !hasSkinColor ? Mix(streakColor, (*papers)[4], chorus) : streakColor);
}

void TrackAccuracyTargetView::ShowPapers(const Papers& newPapers, float newChorus) {
  papers = newPapers;
  chorus = newChorus;
  indentationAreaSprite->SetTint(GetIndentationAreaSpriteTint());
  TintTargetZone(streakColor);
}

// Without a skin, this mixes the dark colour and the main colour of the song.
Color TrackAccuracyTargetView::GetIndentationAreaSpriteTint() const {
  for (const TrackSkin* skin : SkinsToAsk())
    if (skin && skin->perfectIndentTintColor != 0) return GetColorFromInt(skin->perfectIndentTintColor);
  const config::SongTemplate* song =
      populationData.BeatmapInstance ? populationData.BeatmapInstance->SongTemplate().get() : nullptr;
  Color paper = papers ? Mix((*papers)[1], (*papers)[3], 0.5f)
                       : Mix(SongExtensions::GetDarkColor(song), SongExtensions::GetBaseColor(song), 0.5f);
  paper.a = 0.72f;
  return paper;
}

}  // namespace lumaro
