#pragma once
#include <array>

#include "engine/EngineClasses.h"
#include "engine/render/GpuCopy.h"

namespace engine {

// The graphics chip's copy of a mesh. Only channels that have changed are sent again.
class GlMesh final : public GpuCopy {
 public:
  static void Draw(Mesh& mesh, int subMesh);
  static int Version(const Mesh& mesh);  // changes with the mesh
  static void FillScreen();              // draws one triangle over the whole target, with uv0 from 0 to 1

  GlMesh();
  ~GlMesh() override;

 private:
  // `count` values. A channel with fewer values than vertices is not used.
  struct Channel {
    unsigned buffer = 0;
    std::size_t count = 0;
  };
  struct Part {
    int first = 0, count = 0;
  };
  template <class T> void Upload(unsigned location, const std::vector<T>& values);
  void Update(Mesh& mesh);
  void UpdateTriangles(const Mesh& mesh);

  int context;
  unsigned vertexArray = 0;
  std::array<Channel, 8> channels;
  unsigned indexBuffer = 0;
  std::vector<Part> parts;
  int highestIndex = -1;
  int uploads = 0;
};

}  // namespace engine
