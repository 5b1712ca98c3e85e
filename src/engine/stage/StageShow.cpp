#include "engine/stage/StageShow.h"

#include <cstdio>
#include <filesystem>

#include "engine/app/FrameTurns.h"
#include "engine/input/Keyboard.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Display.h"
#include "engine/render/Screen.h"

namespace engine {

std::vector<StageShow::Entry> StageShow::Entries(std::string_view name) {
  std::vector<Entry> entries;
  for (const AddStage* each : AddStage::All())
    entries.push_back({each->name, [each] { return New<StagePlayer>(*each); }});
  auto named = std::ranges::find(entries, name, &Entry::name);
  if (named != entries.end()) std::rotate(entries.begin(), named, entries.end());
  else if (const ComponentType* type = FindComponentType(name))
    entries = {{std::string(name), [type] { return New<StagePlayer>(*type); }}};
  else if (!name.empty() || entries.empty()) {
    std::string all;
    for (const Entry& each : entries) all += "\n  " + each.name;
    throw InvalidOperationError(Concat("There is no stage or class '", name, "'. There are:", all));
  }
  return entries;
}

StageShow::StageShow(std::string_view name) : stages(Entries(name)) {
  Open(0);
  FrameTurns::At(Turn::SystemEvents).Add(this, &StageShow::OnFrame);
}

void StageShow::Open(int index) {
  int count = static_cast<int>(stages.size());
  current = (index + count) % count;
  std::printf("\n%s\n", stages[current].name.c_str());
  if (Display* display = Display::Current()) Screen::Tell(*display);  // the last stage may have turned the picture
  player = stages[current].open();
  for (int i = 0; i < player->StepCount(); ++i) std::printf("  %d  %s\n", i + 1, player->StepName(i).c_str());
}

// The scene of the old stage exists until the end of the frame, and would take the new stage's objects with it.
Task<> StageShow::ChangeTo(int index) {
  while (player) {
    std::exchange(player, nullptr)->Close();
    co_await NextFrame();
  }
  Open(index);
}

void StageShow::OnFrame() {
  if (Keyboard::WentDown(Key::Space)) StartAsync(Press(/*all=*/false));
  if (Keyboard::WentDown(Key::Enter)) StartAsync(Press(/*all=*/true));
  if (Keyboard::WentDown(Key::Left)) StartAsync(ChangeTo(current - 1));
  else if (Keyboard::WentDown(Key::Right)) StartAsync(ChangeTo(current + 1));
  else if (Keyboard::WentDown(Key::F5)) StartAsync(ChangeTo(current));
}

Task<> StageShow::Press(bool all) {
  Ref<StagePlayer> mine = player;
  while (mine && !mine->Busy() && mine->Next() < mine->StepCount()) {
    std::printf("> %s\n", mine->StepName(mine->Next()).c_str());
    std::size_t failures = mine->Failures().size();
    co_await mine->PressNext();
    if (mine->Failures().size() > failures) std::printf("  FAILED: %s\n", mine->Failures().back().c_str());
    if (!all || player != mine) co_return;
  }
}

static std::string FileOf(std::string file) {
  std::ranges::replace(file, ' ', '-');
  std::ranges::replace(file, '/', '-');
  return file;
}

std::vector<std::string> StageShow::SavePictures(std::string_view name, const std::string& folder) {
  std::vector<Entry> stages = Entries(name);
  if (!name.empty()) stages.resize(1);
  Display* display = Display::Current();
  if (!display) throw InvalidOperationError("Without a display there are no pictures");
  Screen::Tell(*display);
  std::filesystem::create_directories(folder);
  std::vector<std::string> failures;
  for (const Entry& stage : stages) {
    std::string file = folder + "/" + FileOf(stage.name);
    auto player = stage.open();
    auto tick = [&] {
      display->Present();
      FrameLoop::Tick(1 / 60.0f);
    };
    tick();
    while (player->Next() < player->StepCount()) {
      for (TaskHandle press = StartAsync(player->PressNext()); !press.Done();) tick();
      if (!name.empty()) display->SavePng(Concat(file, "-", player->Next(), ".png"));
    }
    // One stage is shown when its opening animation has ended.
    for (int frame = 0; frame < (name.empty() ? 1 : 40); ++frame) tick();
    display->SavePng(file + ".png");
    for (const std::string& failure : player->Failures()) failures.push_back(Concat(stage.name, ": ", failure));
    player->Close();
    tick();
  }
  return failures;
}

}  // namespace engine
