#include "core/storage/AppFiles.h"

#include "core/objects/Error.h"
#include "core/objects/Static.h"

namespace core {

namespace {
Static<AppFiles*> installed;
}

AppFiles& AppFiles::Current() {
  if (!*installed) throw InvalidOperationError("No AppFiles installed");
  return **installed;
}

bool AppFiles::IsInstalled() { return *installed != nullptr; }

void AppFiles::Install(AppFiles* files) { *installed = files; }

}  // namespace core
