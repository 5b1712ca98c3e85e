/*
 * Adds the two song colour entries to the console's menu and owns what they open. Both entries
 * create their object from a template through Open and keep a reference to it, which also tells
 * whether it is already there. When the session ends, whatever is still open is destroyed.
 */
#include "game/devtools/authoring/colours/SongColoursFeature.h"

#include "engine/assets/Resources.h"
#include "game/devtools/authoring/colours/PlaySongScreenTesting.h"
#include "game/devtools/authoring/colours/SongColourImageSaver.h"
#include "game/devtools/console/MenuEntries.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/profile/FrontendStateData.h"
#include "model/config/songs.h"

namespace lumaro {

namespace {

class SongColoursEntries final : public MenuEntries {
  void OnInjected() override {
    AddToggle("QA/Song colours", {this, &SongColoursEntries::ToggleSong}, {this, [this] { return !!shown; }});
    AddMenu("QA/Save song colours", {this, &SongColoursEntries::Save});
  }

  void ToggleSong() {
    // The exchange clears shown before the object is destroyed, so the toggle reads as off at
    // once.
    if (shown) return Destroy(std::exchange(shown, nullptr)->Owner());
    const config::BeatmapTemplate* chosen = state->SelectedBeatmap();
    // Without a selected beatmap there is no song to show, and the console stays open.
    if (!chosen) return;
    HideConsole();
    shown = Open<PlaySongScreenTesting>("SongScreenTest", factory->GetLayer(ScreenLayer::Debug));
    shown->SetSong(*chosen->Song());
  }

  void Save() {
    // Pressing the entry again while pictures are being saved does not start a second saver, which
    // would write the same files.
    if (!saver) saver = Open<SongColourImageSaver>("SongColours", /*parent=*/nullptr);
  }

  // The component must be on the template's root object, since GetComponent is asked there.
  template <class T> T* Open(const char* name, const Ref<Transform>& parent) {
    const Ref<SceneObject> prefab = Resources::Load<SceneObject>(Concat("Managed/devtools/", name));
    return factory->InstantiateFromPrefab(prefab, parent)->GetComponent<T>();
  }

  void OnDiDestroyed() override {
    if (shown) Destroy(shown->Owner());
    if (saver) Destroy(saver->Owner());
    MenuEntries::OnDiDestroyed();
  }

  Inject<EngineFactory> factory;
  Inject<logic::FrontendStateData> state;
  Ref<PlaySongScreenTesting> shown;
  Ref<SongColourImageSaver> saver;
};

}  // namespace

void SongColoursFeature::BindSession(DiContainer& session) { session.Bind<SongColoursEntries>(); }

void SongColoursFeature::RegisterTypes() { RegisterComponents<PlaySongScreenTesting, SongColourImageSaver>(); }

}  // namespace lumaro
