// Reads what an author's workstation sends: instructions, whole or in pieces, and notes.
#include "core/testing/Fuzz.h"
#include "data/ProtoInput.h"
#include "game/devtools/authoring/chart/CreateBeatmapFromMidi.h"
#include "game/devtools/authoring/link/ReaperInstruction.h"
#include "game/devtools/authoring/link/ReaperInstructionParser.h"
#include "model/config/game.h"
#include "model/songconfig.h"

using namespace lumaro;

static DiContainer& Services() {
  static DiContainer* services = nullptr;
  if (services) return *services;
  const std::string resources = BuiltContent() + "/resources/";
  services = new DiContainer;
  services->Bind<config::GameConfig>().FromInstance(
      FromBytes<config::GameConfig>(ReadFile(resources + "GameConfig.bytes").value()));
  services->Bind<songconfig::SongConfig>().FromInstance(
      FromBytes<songconfig::SongConfig>(ReadFile(resources + "SongConfig.bytes").value()));
  services->Bind<MidiValueConverter>();
  services->Bind<MidiCommandsParser>();
  services->Bind<InteractionsBuilder>();
  services->Bind<GenerateBeatmapSongProperties>();
  services->Bind<CreateBeatmapFromMidi>();
  services->Initialize();
  return *services;
}

void Prepare(FuzzSeeds& seeds) {
  const char* notes =
      "Pro;120:4;6;26:1:1.25:90;25:2:2:90;24:3:3:102;25:4:6:127;21:4:4:1;30:4:4:1;4;0:14:100;0:15:50;0:16:4;0:17:2";
  seeds.Add(1, notes);
  seeds.Add(0x20, Concat("!rs!md:", notes, "!re!!rs!st:1.5!re!"));
}

static void Follow(const std::string& instruction) {
  if (!ReaperInstruction::WhatIsWrong(instruction).empty()) return;
  ReaperInstruction::GetFloat(instruction);
  if (ReaperInstruction::CodeOf(instruction) != ReaperInstruction::REAPER_COMMAND_BEATMAP_CHANGED) return;
  MidiBuildResult result;
  Services().Resolve<CreateBeatmapFromMidi>()->Create(ReaperInstruction::GetBeatmapText(instruction), result);
}

void Try(FuzzInput input) {
  if (input.empty()) return;
  const std::string_view text = TextOf(input.subspan(1));
  if (input[0] % 2 == 1) return Follow(Concat("md:", text));
  const auto parser = New<ReaperInstructionParser>();
  const std::size_t piece = 1 + input[0] / 2;
  for (std::size_t at = 0; at < text.size(); at += piece) parser->GetData(text.substr(at, piece), &Follow);
}
