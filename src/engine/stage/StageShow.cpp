#include "engine/stage/StageShow.h"

#include <cstdio>
#include <filesystem>

#include "engine/app/FrameLoop.h"
#include "engine/app/Keyboard.h"
#include "engine/app/Screen.h"
#include "engine/render/Display.h"

namespace engine {

static int IndexOf(const std::vector<const AddStage*>& stages, std::string_view name) {
  auto found = std::ranges::find_if(stages, [name](const AddStage* each) { return each->name == name; });
  if (found != stages.end()) return static_cast<int>(found - stages.begin());
  std::string all;
  for (const AddStage* each : stages) all += Concat("\n  ", each->name);
  throw InvalidOperationError(Concat("There is no stage '", name, "'. There are:", all));
}

StageShow::StageShow(std::string_view name) {
  if (stages.empty()) throw InvalidOperationError("There are no stages");
  Open(name.empty() ? 0 : IndexOf(stages, name));
  FrameLoop::At(Turn::SystemEvents).Add(this, &StageShow::OnFrame);
}

void StageShow::Open(int index) {
  if (player) player->Close();
  int count = static_cast<int>(stages.size());
  current = (index + count) % count;
  std::printf("\n%s\n", stages[current]->name);
  player = New<StagePlayer>(*stages[current]);
  for (int i = 0; i < player->StepCount(); ++i) std::printf("  %d  %s\n", i + 1, player->StepName(i).c_str());
}

void StageShow::OnFrame() {
  if (Keyboard::WentDown(Key::Space)) StartAsync(Press(/*all=*/false));
  if (Keyboard::WentDown(Key::Enter)) StartAsync(Press(/*all=*/true));
  if (Keyboard::WentDown(Key::Left)) Open(current - 1);
  else if (Keyboard::WentDown(Key::Right)) Open(current + 1);
  else if (Keyboard::WentDown(Key::F5)) Open(current);
}

Task<> StageShow::Press(bool all) {
  Ref<StagePlayer> mine = player;
  while (!mine->Busy() && mine->Next() < mine->StepCount()) {
    std::printf("> %s\n", mine->StepName(mine->Next()).c_str());
    std::size_t failures = mine->Failures().size();
    co_await mine->PressNext();
    if (mine->Failures().size() > failures) std::printf("  FAILED: %s\n", mine->Failures().back().c_str());
    if (!all || player != mine) co_return;
  }
}

static std::string FileOf(const AddStage& stage) {
  std::string file = stage.name;
  std::ranges::replace(file, ' ', '-');
  std::ranges::replace(file, '/', '-');
  return file;
}

std::vector<std::string> StageShow::SavePictures(std::string_view name, const std::string& folder) {
  std::vector<const AddStage*> stages = AddStage::All();
  if (!name.empty()) stages = {stages[IndexOf(stages, name)]};
  Display* display = Display::Current();
  if (!display) throw InvalidOperationError("Without a display there are no pictures");
  Screen::Tell(*display);
  std::filesystem::create_directories(folder);
  std::vector<std::string> failures;
  for (const AddStage* stage : stages) {
    std::string file = folder + "/" + FileOf(*stage);
    auto player = New<StagePlayer>(*stage);
    auto tick = [&] {
      display->Present();
      FrameLoop::Tick(1 / 60.0f);
    };
    tick();
    while (player->Next() < player->StepCount()) {
      for (TaskHandle press = StartAsync(player->PressNext()); !press.Done();) tick();
      if (!name.empty()) display->SavePng(Concat(file, "-", player->Next(), ".png"));
    }
    tick();
    display->SavePng(file + ".png");
    for (const std::string& failure : player->Failures()) failures.push_back(Concat(stage->name, ": ", failure));
    player->Close();
    tick();
  }
  return failures;
}

}  // namespace engine
