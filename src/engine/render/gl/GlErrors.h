#pragma once

namespace engine {

// OpenGL ignores a wrong call, and the player only sees an old picture or none. In test builds, the first wrong call
// therefore ends the program, and its message and call stack are printed. Call this for each new context. In players'
// builds it does nothing.
void EndTestsAtGlErrors();

}  // namespace engine
