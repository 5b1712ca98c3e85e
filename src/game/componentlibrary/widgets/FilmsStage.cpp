#include <filesystem>

#include "art/LightBox.h"
#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/RawImage.h"
#include "engine/video/VideoFile.h"
#include "engine/video/VideoPlayer.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/componentlibrary/widgets/ImageSequencePlayer.h"
#include "game/componentlibrary/widgets/VideoPlayerRenderTextureLink.h"

namespace lumaro {

namespace {

constexpr int kWide = 240, kHigh = 160, kFrames = 12;

// One frame of a film: the lamp of a light box moves from left to right.
std::vector<std::uint32_t> PaintFilm(const char* papers, int frame) {
  const float along = (static_cast<float>(frame) + 0.5f) / kFrames;
  return LightBox::FromSeed(5, PapersNamed(papers), {.x = along, .y = 0.7f - 1.6f * along * (1 - along)})
      .Paint(kWide, kHigh);
}

Ref<Texture2D> FilmPicture(const char* papers, int frame) {
  const Ref<Texture2D> picture = Texture2D::Create(kWide, kHigh);
  std::ranges::copy(PaintFilm(papers, frame), picture->Pixels().begin());
  picture->Apply();
  return picture;
}

// Writes the film as numbered pictures. Returns the beginning of their names, as ImageSequencePlayer needs it.
std::string WriteFilm() {
  const std::string start = Application::TemporaryCachePath() + "/film";
  for (int frame = 0; frame < kFrames; ++frame)
    WriteFile(Concat(start, frame < 10 ? "0" : "", frame, ".png"), FilmPicture("lagoon", frame)->EncodePng());
  return std::filesystem::path(start).lexically_relative(Application::StreamingAssetsPath() + "/");
}

const AddStage films("moving pictures for templates", [](Stage& stage) {
  Resources::Provide("stages/Poster", FilmPicture("ember", kFrames / 2));
  Resources::Provide("stages/Wallpaper", FilmPicture("orchid", kFrames / 2));
  SceneObject& page = ShowExhibits(
      stage,
      {{"ImageSequencePlayer",
        Concat(
            R"("components": [{"type": "RawImage"}, {"type": "ImageSequencePlayer", "fields": {"image": "@.", "autoPlay": true, "fps": 10,
              "Path_Prefix": ")",
            WriteFilm(), R"(", "Path_NumFormat": "00", "Path_Suffix": ".png"}}])")},
       {"VideoPlayerRenderTextureLink",
        R"("components": [{"type": "RawImage"}, {"type": "VideoPlayer", "fields": {"isLooping": true}},
          {"type": "VideoPlayerRenderTextureLink", "fields": {"player": "@.", "image": "@.", "Width": 240, "Height": 160, "fallbackImage": "stages/Poster"}}])"},
       {"UvAnimator",
        R"("components": [{"type": "RawImage", "fields": {"texture": "stages/Wallpaper"}}, {"type": "UvAnimator", "fields": {"uSpeed": 0.25}}])"}},
      /*height=*/300);
  auto* sequence = PartOf<RawImage>(page, "ImageSequencePlayer");
  auto* link = PartOf<VideoPlayerRenderTextureLink>(page, "VideoPlayerRenderTextureLink");
  auto* video = link->GetComponent<VideoPlayer>();

  auto first = std::make_shared<Ref<Texture>>();
  stage.Expect("the first picture is shown", [=] { return bool(*first = sequence->Picture()); }, /*withinSeconds=*/1);
  stage.Expect("another follows", [=] { return sequence->Picture() != *first; }, /*withinSeconds=*/1);
  stage.Expect("a phone shows a picture in place of the video", [=] { return !video->ActiveAndEnabled(); });
  stage.Step("the video itself", [=] {
    video->clip = New<VideoClip>(EncodeVideo(
        {.width = kWide, .height = kHigh, .framesPerSecond = 10, .frameCount = kFrames, .paint = [](int frame) {
           return PaintFilm("ember", frame);
         }}));
    link->PlayVideo();
  });
  stage.Expect("it plays", [=] { return video->IsPlaying(); }, /*withinSeconds=*/10);
  stage.Wait(0.5f);
});

}  // namespace

}  // namespace lumaro
