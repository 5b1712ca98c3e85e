#include "engine/ui/CanvasSystem.h"

#include "engine/Single.h"
#include "engine/app/FrameTurns.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Scene.h"
#include "engine/ui/CanvasPainter.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/ui/text/GlyphAtlas.h"

namespace engine {

CanvasSystem& CanvasSystem::Current() { return Single<CanvasSystem>(); }

CanvasSystem::CanvasSystem() {
  FrameTurns::At(Turn::Layout).Add([] {
    Current().FitCanvases();
    Current().Settle();
  });
  DrawList::Collecting().Add([](DrawList& list) { Current().Draw(list); });
}

void CanvasSystem::Add(Canvas& canvas) {
  if (!std::ranges::count(canvases, &canvas)) canvases.emplace_back(&canvas);
}

void CanvasSystem::Populate(Graphic& graphic) { changed.emplace_back(&graphic); }

void CanvasSystem::FitCanvases() {
  std::erase_if(canvases, [](const Ref<Canvas>& canvas) { return !canvas; });
  for (std::size_t i = 0; i < canvases.size(); ++i)
    if (canvases[i]->ActiveAndEnabled()) canvases[i]->FitScreen();
}

void CanvasSystem::Settle() {
  if (settling) return;  // a graphic requested a picture while its own mesh was being built
  settling = true;
  Layout::RebuildMarked();

  PopulateChanged();
  // The atlas was cleared, so letters and icons that were drawn before need new pictures.
  if (const int generation = GlyphAtlas::Current().Generation();
      std::exchange(atlasGeneration, generation) != generation) {
    for (Graphic* graphic : FindComponents<Graphic>()) graphic->MarkVerticesDirty();
    PopulateChanged();
  }
  settling = false;
}

void CanvasSystem::PopulateChanged() {
  // Building a mesh may move and resize other graphics, which are then built too. Each graphic is built at most once.
  ++occasion;
  for (std::size_t i = 0; i < changed.size(); ++i) {
    Ref<Graphic> graphic = changed[i];
    if (!graphic || !graphic->ActiveAndEnabled()) {
      if (graphic) graphic->verticesDirty = false;
    } else if (graphic->populatedAt == occasion) {
      again.push_back(graphic);
    } else {
      graphic->Populate(occasion);
    }
  }
  changed.clear();
  std::swap(changed, again);
}

void CanvasSystem::Draw(DrawList& list) {
  Settle();
  for (auto& canvas : canvases) {
    if (!canvas) continue;
    if (!canvas->ActiveAndEnabled()) canvas->painter->Release();
    else if (canvas->RootCanvas() == canvas && canvas->IsSeenBy(list.Viewer())) canvas->painter->Paint(*canvas, list);
  }
}

}  // namespace engine
