#include "game/rhythmgame/visuals/track/TrackViewBendy.h"

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture.h"
#include "game/rhythmgame/visuals/track/LaneMesh.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"
#include "game/rhythmgame/visuals/track/TrackControllerViewLanesFeedback.h"
#include "model/imagestreaming.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

static constexpr float kBeyondNearEnd = 1.3f;  // as a share of the track's length

void TrackViewBendy::Populate(const PopulationData& data) {
  populationData = data;
  EnsureTrackMesh();
  BuildTrackMesh();
  if (lanesFeedback) lanesFeedback->Setup(*data.TrackSplineData, *data.TrackSplineBeatmapData);
  TellShaders();
  PlaceShine();
}

void TrackViewBendy::Tick(double songTime) {
  if (lanesFeedback) lanesFeedback->TickVisual(songTime);
}

void TrackViewBendy::EnsureTrackMesh() {
  if (trackRenderer) return;
  SceneObject* object = SceneObject::Create("TrackMesh", visualRoot->Transform());
  object->layer = Owner()->layer;
  trackRenderer = object->AddComponent<MeshRenderer>();
  object->GetComponent<MeshHolder>()->SetOwnMesh(Mesh::Create("Track"));
  trackCollider = object->AddComponent<MeshCollider>();
  trackCollider->sharedMesh = Mesh::Create("TrackCollider");
  trackMaterialInstance = Material::Copy(populationData.IsDeluxeMode ? *trackMaterialDeluxe : *trackMaterial);
  trackRenderer->SetSharedMaterial(trackMaterialInstance);
  if (tintTrack) trackMaterialInstance->SetColor(populationData.TrackGlowColor);
  const PropertyId texture = Property("_MainTex");
  trackOriginalTexture = trackMaterialInstance->MainTexture();
  trackOriginalTextureScale = trackMaterialInstance->TextureScale(texture);
  trackOriginalTextureOffset = trackMaterialInstance->TextureOffset(texture);
  RefreshSkin(populationData.Skin);
}

void TrackViewBendy::BuildTrackMesh() {
  const TrackSplineBeatmapData& beatmap = *populationData.TrackSplineBeatmapData;
  const auto points = populationData.TrackSplineData->GetPointsBestToVisuallyRepresentTrack(NUM_TRACK_POINTS_IN_LENGTH);
  MeshBuilder lanes;
  AddLanes(lanes, points, beatmap.NumLanes, populationData.TrackSplineData->FullTrackWidth(),
           populationData.IsDeluxeMode ? kDeluxeRailWidth : kRailWidth);
  for (MeshBuilder::Vertex& vertex : lanes.vertices) vertex.color = ColorAt(1 - vertex.uv[0].y);
  lanes.Fill(*trackRenderer->GetComponent<MeshHolder>()->OwnMesh());

  std::vector<Vec3> touched;
  std::vector<int> triangles;
  for (int lane = 0; lane < beatmap.NumLanes; ++lane)
    for (std::size_t row = 0; row < points.size(); ++row) {
      const TrackSpline::TrackSplinePoint& point = points[row];
      const Vec3 middle = beatmap.GetInteractionPointOnLane(point, lane), half = point.side * (beatmap.LaneWidth / 2);
      const int left = static_cast<int>(touched.size());
      if (row > 0) triangles.insert(triangles.end(), {left - 2, left - 1, left, left - 1, left + 1, left});
      touched.push_back(middle - half * (lane == 0 ? COLLIDER_SIDE_EXTENSION : 1));
      touched.push_back(middle + half * (lane == beatmap.NumLanes - 1 ? COLLIDER_SIDE_EXTENSION : 1));
    }
  trackCollider->sharedMesh->SetVertices(touched);
  trackCollider->sharedMesh->SetTriangles(triangles);
  trackCollider->sharedMesh->RecalculateBounds();
}

Color TrackViewBendy::ColorAt(float progress) const {
  if (!vertGradient || progress < gradientEndSplineProgress) return {};
  const float length = 1 - gradientEndSplineProgress,
              share = length > 0 ? std::clamp(1 - progress, 0.0f, length) / length : 0;
  auto between = [share](float bottom, float top) { return bottom + (top - bottom) * share; };
  return {between(bottomGradient.r, topGradient.r), between(bottomGradient.g, topGradient.g),
          between(bottomGradient.b, topGradient.b), between(bottomGradient.a, topGradient.a)};
}

void TrackViewBendy::FoldAway(float share) { TellShaders(share); }

// Passes the areas in which the track bends and fades to the shaders. Each area is a start and a size in the y and z
// directions. Objects bend perpendicular to the track.
void TrackViewBendy::TellShaders(float foldedAway) const {
  const TrackSplineData& track = *populationData.TrackSplineData;
  auto onTrack = [&](float progress) { return track.CalculatePositionAndOrientOnSpline(progress).position; };
  auto at = [&](float progress) { return onTrack(progress + (kBeyondNearEnd - progress) * foldedAway); };
  auto band = [&](float start, float end) {
    const Vec3 from = at(start), to = at(end);
    return Vec4{from.y, from.z, std::max(to.y - from.y, 0.0001f), std::max(to.z - from.z, 0.0001f)};
  };
  const Vec3 along = DirectionOf(onTrack(0) - onTrack(1));
  ValueSet& globals = Shader::Globals();
  globals.Set(Property("_TrackBendDirection"), Vec4{-along.z, along.y, track.SplineBendStrengthMultiplier, 0});
  globals.Set(Property("_TrackBendData"), band(track.SplineProgressOfBendStart, track.SplineProgressOfBendEnd));
  globals.Set(Property("_TrackFadeData"), band(track.SplineProgressOfFadeStart, track.SplineProgressOfFadeEnd));
  const float afterPerfect = 1 - track.SplineProgressOfPerfect;
  const Vec3 passed = onTrack(track.SplineProgressOfPerfect + 0.4f * afterPerfect),
             gone = onTrack(track.SplineProgressOfPerfect + 0.65f * afterPerfect);
  globals.Set(Property("_TrackPassedData"), Vec4{passed.y, passed.z, gone.y - passed.y, gone.z - passed.z});
}

void TrackViewBendy::PlaceShine() {
  if (!shineTransform) return;
  shineTransform->Owner()->SetActive(populationData.IsDeluxeMode);
  const float width = populationData.TrackSplineBeatmapData->LaneWidth *
                      static_cast<float>(populationData.TrackSplineBeatmapData->NumLanes);
  const Vec3 place = shineNormalisedPosition;
  populationData.TrackSplineData->PositionAndOrientTransformOnSpline(
      place.y, width * (place.x - 0.5f), place.z, *shineTransform);
  shineTransform->SetLocalRotation(shineTransform->LocalRotation() * Quat::Euler({90, 0, 0}));
}

// ---- The skin's picture for the lanes

void TrackViewBendy::RefreshSkin(const Ptr<TrackSkin>& skin) {
  const auto imageOf = [](const Ptr<TrackSkin>& any) { return any ? any->laneImage : nullptr; };
  if (shownSkin && imageOf(shownSkin) != imageOf(skin) && skinAssetLoader)
    skinAssetLoader->RemoveInterestInImage(shownSkin->laneImage);
  const bool isThere = shownSkin && imageOf(skin) && imageOf(shownSkin) == imageOf(skin);
  shownSkin = skin;
  if (isThere) return;  // the picture is already loaded or loading
  isLoadingTrackSkin = skin && skinAssetLoader;
  const int request = ++skinRequests;
  if (!isLoadingTrackSkin) return;
  skinAssetLoader->LoadTextureOrNull(
      skin->laneImage, skin->laneTexture(),
      {this, [this, request](Ref<Texture> loaded) {
         if (request == skinRequests) OnSkinLoaded(*shownSkin, loaded);
       }});
}

void TrackViewBendy::OnSkinLoaded(const TrackSkin& skin, const Ref<Texture>& loaded) {
  using liveopstrackskinconfig::Texture_WrapMode;
  const PropertyId texture = Property("_MainTex");
  Vec2 scale = trackOriginalTextureScale, offset = trackOriginalTextureOffset;
  const Texture_WrapMode mode = skin.laneWrapMode;
  const bool keepsProportions =
      mode == Texture_WrapMode::Mirror || mode == Texture_WrapMode::Repeat || mode == Texture_WrapMode::Clamp;
  if (loaded)
    loaded->wrap =
        mode == Texture_WrapMode::Mirror ? TextureWrap::Mirror
        : mode == Texture_WrapMode::Repeat
            ? TextureWrap::Repeat
            : TextureWrap::Clamp;
  if (loaded && keepsProportions) {  // as wide as the track, and repeated along it
    const auto& ends = populationData.TrackSplineData->Spline.Points();
    const float length =
        (ends.front().position - ends.back().position).Length() / populationData.TrackSplineData->FullTrackWidth();
    const float repeats = length * static_cast<float>(loaded->Width()) / static_cast<float>(loaded->Height());
    scale = {1, skin.laneTextureScale > 0 ? repeats / skin.laneTextureScale : repeats};
    offset = {0, -skin.laneTextureOffset};
  }
  const Ref<Texture> picture = loaded ? loaded : trackOriginalTexture;
  trackMaterialInstance->SetMainTexture(picture);
  trackMaterialInstance->keywords.clear();
  if (picture) trackMaterialInstance->keywords.push_back("PICTURE");
  trackMaterialInstance->SetTextureScale(texture, scale);
  trackMaterialInstance->SetTextureOffset(texture, offset);
  isLoadingTrackSkin = false;
}

void TrackViewBendy::OnDestroyed() {
  if (lanesFeedback) lanesFeedback->Cleanup();
  if (shownSkin && skinAssetLoader) skinAssetLoader->RemoveInterestInImage(shownSkin->laneImage);
}

}  // namespace lumaro
