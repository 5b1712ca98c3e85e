#include "engine/render/SpareMemory.h"

#include <GLES3/gl3.h>
#include <malloc.h>

#include "engine/render/Display.h"

namespace engine {

void GiveBackSpareMemory() {
  if (Display::Current()) glReleaseShaderCompiler();
  malloc_trim(0);
}

}  // namespace engine
