#include "game/frontend/songinfo/SongTagElements.h"

#include "game/config/values/Colours.h"
#include "game/text/Lang.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro {

static void ShowGenreImage(const Ref<DynamicContextImage>& image, assets::EngineAsset* asset) {
  if (!image) return;
  image->Owner()->SetActive(asset != nullptr);
  if (asset) image->SetImage({.imageAsset = asset});
  else image->Clear();
}
void SongTagElement::OnInjected() {
  if (!button) return;
  button->AddListener({this, [this] {
                         if (songTag) eventBus->Fire(SongTagListItemSelectedEvent{songTag->GenreTag()});
                       }});
}

void SongTagElement::Setup(const config::SongTag* tag) {
  Setup(Ptr<config::SongGenreTemplate>(logic::GetGenreTemplate(tag)));
}

void SongTagElement::Setup(const Ptr<config::SongGenreTemplate>& genre) {
  songTag = genre;
  tagLabel->SetText(genre ? Lang::Tran(genre->displayStringLoc()) : "");
  if (!genre) return;
  for (const Ref<Graphic>& graphic : tintableGraphics) graphic->SetTint(GetColorFromHexString(genre->colour));
  ShowGenreImage(dynamicLargeImage, genre->largeImage());
  ShowGenreImage(dynamicIconImage, genre->icon());
  ShowGenreImage(dynamicBackgroundImage, genre->background());
}

void SongTagElements::OnInjected() { prefab->Owner()->SetActive(false); }

void SongTagElements::Setup(const std::vector<config::SongTag*>& tags) {
  Clear();
  for (const config::SongTag* tag : tags) {
    SongTagElement* element = engineFactory->InstantiateFromPrefab(prefab, prefab->Placement()->Parent());
    element->Owner()->SetActive(true);
    element->Setup(tag);
    elements.push_back(element);
  }
}

void SongTagElements::Clear() {
  for (const Ref<SongTagElement>& element : std::exchange(elements, {}))
    if (element) Destroy(element->Owner());
}

}  // namespace lumaro
