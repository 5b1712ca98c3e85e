#include "engine/ui/text/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_TRUETYPE_TABLES_H
#include <harfbuzz/hb-ot.h>
#include <harfbuzz/hb.h>

namespace engine {

namespace {

FT_Library Library() {  // created once for the whole program
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  return library;
}

template <auto Free>
struct Freed {
  template <class T> void operator()(T* handle) const { Free(handle); }
};

}  // namespace

struct FontFace::Handles {
  std::unique_ptr<FT_FaceRec_, Freed<FT_Done_Face>> pictures;
  std::unique_ptr<hb_font_t, Freed<hb_font_destroy>> shapes;
  std::unique_ptr<hb_buffer_t, Freed<hb_buffer_destroy>> buffer;
};

FontFace::~FontFace() = default;

std::unique_ptr<FontFace> FontFace::Open(const std::string& path) {
  FT_Face face = nullptr;
  if (FT_New_Face(Library(), path.c_str(), 0, &face) != 0) return nullptr;
  std::unique_ptr<FontFace> made(new FontFace);
  made->handles = std::make_unique<Handles>();
  made->path = path;
  made->handles->pictures.reset(face);
  if (!FT_IS_SCALABLE(face)) return nullptr;

  hb_blob_t* file = hb_blob_create_from_file(path.c_str());
  hb_face_t* shapes = hb_face_create(file, 0);
  made->handles->shapes.reset(hb_font_create(shapes));
  hb_face_destroy(shapes);
  hb_blob_destroy(file);
  made->handles->buffer.reset(hb_buffer_create());

  const float em = static_cast<float>(face->units_per_EM);
  const float box = static_cast<float>(face->ascender - face->descender) / em;
  made->lineHeight = box > 0 ? box : 1.2f;
  auto* sizes = static_cast<TT_OS2*>(FT_Get_Sfnt_Table(face, FT_SFNT_OS2));
  if (sizes && sizes->version >= 2 && sizes->sCapHeight > 0)
    made->capHeight = static_cast<float>(sizes->sCapHeight) / em;
  std::vector<Placed> zero;
  made->Shape(u"0", 0, 1, /*rightToLeft=*/false, zero);
  if (!zero.empty()) made->digitWidth = zero.front().advance;
  hb_glyph_extents_t missingSign{};
  made->hasMissingSign =
      hb_font_get_glyph_extents(made->handles->shapes.get(), 0, &missingSign) && missingSign.width > 0;
  return made;
}

bool FontFace::Has(char32_t character) const { return FT_Get_Char_Index(handles->pictures.get(), character) != 0; }

void FontFace::Shape(std::u16string_view text, int start, int length, bool rightToLeft,
                     std::vector<Placed>& into) const {
  hb_buffer_t* buffer = handles->buffer.get();
  hb_buffer_clear_contents(buffer);
  hb_buffer_add_utf16(buffer, reinterpret_cast<const std::uint16_t*>(text.data()), static_cast<int>(text.size()),
                      static_cast<unsigned>(start), length);
  hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  hb_buffer_guess_segment_properties(buffer);
  hb_shape(handles->shapes.get(), buffer, nullptr, 0);

  unsigned count = 0;
  const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
  int perEm = 0, ignored = 0;
  hb_font_get_scale(handles->shapes.get(), &perEm, &ignored);
  const float em = 1 / static_cast<float>(perEm);
  for (unsigned i = 0; i < count; ++i) {
    const unsigned at = rightToLeft ? count - 1 - i : i;
    into.push_back(
        {glyphs[at].codepoint, static_cast<int>(glyphs[at].cluster), static_cast<float>(places[at].x_advance) * em,
         static_cast<float>(places[at].x_offset) * em, static_cast<float>(places[at].y_offset) * em});
  }
}

FontFace::Picture FontFace::Draw(std::uint32_t glyph, int pixelsPerEm, bool bold) const {
  FT_Face face = handles->pictures.get();
  Picture picture;
  if (FT_Set_Pixel_Sizes(face, 0, static_cast<unsigned>(pixelsPerEm)) != 0) return picture;
  if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return picture;
  if (bold && face->glyph->format == FT_GLYPH_FORMAT_OUTLINE)
    FT_Outline_Embolden(&face->glyph->outline, pixelsPerEm * 64 / 24);
  if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0) return picture;
  const FT_Bitmap& bitmap = face->glyph->bitmap;
  picture.width = static_cast<int>(bitmap.width);
  picture.height = static_cast<int>(bitmap.rows);
  picture.left = face->glyph->bitmap_left;
  picture.top = face->glyph->bitmap_top;
  picture.coverage.reserve(static_cast<std::size_t>(picture.width) * picture.height);
  for (int row = 0; row < picture.height; ++row) {
    const unsigned char* line = bitmap.buffer + row * bitmap.pitch;
    picture.coverage.insert(picture.coverage.end(), line, line + picture.width);
  }
  return picture;
}

}  // namespace engine
