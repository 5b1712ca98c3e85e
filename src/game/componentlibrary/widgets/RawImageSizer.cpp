#include "game/componentlibrary/widgets/RawImageSizer.h"

#include "engine/app/EngineLog.h"
#include "engine/render/Texture.h"
#include "game/app/GameObjectUtils.h"

namespace lumaro {

static std::string TextOf(Vec2 size) { return Concat("(", size.x, ", ", size.y, ")"); }

void RawImageSizer::SetFitType(eRawImageFitType type) {
  fitType = type;
  FitImage();
}

void RawImageSizer::FitImage() {
  auto* rectTransform = GetComponent<RectTransform>();
  auto* rawImage = GetComponent<RawImage>();
  if (!rectTransform || !rawImage || !rawImage->Picture()) return;
  if (fitType == eRawImageFitType::None) return rawImage->SetUvRect({0, 0, 1, 1});

  const Vec2 area = rectTransform->Rect().Size();
  const Vec2 pixels{
      static_cast<float>(rawImage->Picture()->Width()), static_cast<float>(rawImage->Picture()->Height())};
  if (area.x <= 0 || area.y <= 0 || pixels.x <= 0 || pixels.y <= 0) return;
  EngineLog::Write(
      EngineLogKind::Log,
      Concat("<color=lime>RawImageDimensions = ", TextOf(area), " Texture = ", TextOf(pixels), "</color>"));
  const Vec2 fitted = pixels * std::max(area.x / pixels.x, area.y / pixels.y);
  const Vec2 shown{area.x / fitted.x, area.y / fitted.y};
  rawImage->SetUvRect({(1 - shown.x) / 2, (1 - shown.y) / 2, shown.x, shown.y});
  EngineLog::Write(EngineLogKind::Log, "ImageFinalSize = " + TextOf(fitted));
}

void RawImageExtensions::SetImage(const Ref<RawImage>& rawImage, const Ref<Texture>& texture,
                                  eRawImageFitType fitType) {
  if (!rawImage) return;
  rawImage->SetPicture(texture);
  AddMissingComponent<RawImageSizer>(*rawImage->Owner())->SetFitType(fitType);
}

}  // namespace lumaro
