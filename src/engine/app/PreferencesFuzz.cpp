// Reads the stored preferences, which must be the same when they are written and read again.
#include "core/storage/SafeFiles.h"
#include "core/testing/Fuzz.h"
#include "core/testing/TemporaryFiles.h"
#include "engine/app/EnginePlayerPrefsStorage.h"

using namespace engine;

static Bytes ReadAndSave(const std::string& path) {
  New<EnginePlayerPrefsStorage>(path)->Save();
  EnginePlayerPrefsStorage::BlockUntilSaved();
  FreeReleased();
  ResetStatics();
  return SafeFiles::Read(path).value_or(Bytes());
}

void Prepare(FuzzSeeds& seeds) {
  static TemporaryFiles files;
  seeds.Add("end\n");
  seeds.Add("i 3 1 abc5\nf 1 3 x1.5\ns 1 2 yhi\nend\n");
}

void Try(FuzzInput input) {
  const std::string path = AppFiles::Current().DataFolder() + "/preferences";
  SafeFiles::Delete(path);
  WriteFile(path, input);
  const Bytes once = ReadAndSave(path);
  if (ReadAndSave(path) != once) std::abort();
}
