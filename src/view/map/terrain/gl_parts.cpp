/*
 * Wraps the textures and shader programs used for drawing the ground. Everything here needs a
 * current OpenGL context. To draw, call Use first and then set textures and areas, since Use binds
 * the program and starts counting texture units afresh.
 */
#include "view/map/terrain/gl_parts.h"

#include "core/base/log.h"
#include "core/base/platform.h"
#include "shell/common/sprite_provider.h"
#include "shell/common/qt_text.h"

#include <QImage>

Texture MakeTexture(const void* pixels, QSize size, bool hasMipMaps)
{
    // The QImage only borrows the pixels, and the texture uploads them while it is constructed, so
    // the caller may free them after this call. Rows must follow each other without gaps.
    auto texture = std::make_unique<QOpenGLTexture>(
        QImage(static_cast<const uchar*>(pixels), size.width(), size.height(), QImage::Format_RGBA8888),
        hasMipMaps ? QOpenGLTexture::GenerateMipMaps : QOpenGLTexture::DontGenerateMipMaps);
    // Blending two levels would double the work where there is no graphics card.
    texture->setMinMagFilters(hasMipMaps ? QOpenGLTexture::LinearMipMapNearest : QOpenGLTexture::Linear,
                              QOpenGLTexture::Linear);
    // Keeps filtering at one edge from mixing in the opposite one; LoadGroundTexture replaces this
    // for its tiles.
    texture->setWrapMode(QOpenGLTexture::ClampToEdge);
    return texture;
}

Texture LoadGroundTexture(std::string_view name, int largestSide)
{
    QImage picture(SpriteProvider::Root + "/ground/" + ToQt(name) + ".webp");
    // Pictures are only ever shrunk, in proportion: 4096 by 2048 with a limit of 1024 becomes 1024
    // by 512.
    if (picture.width() > largestSide)
        picture = picture.scaledToWidth(largestSide, Qt::SmoothTransformation);
    // MakeTexture reads raw bytes, so whatever format the file was decoded to must be brought into
    // its order first.
    picture.convertTo(QImage::Format_RGBA8888);
    Texture texture = MakeTexture(picture.constBits(), picture.size(), true);
    texture->setWrapMode(QOpenGLTexture::Repeat);
    return texture;
}

Shader::Shader(const std::string& name, std::initializer_list<const char*> attributes)
{
    for (const auto& [type, ending] : {std::pair{QOpenGLShader::Vertex, ".vert"}, {QOpenGLShader::Fragment, ".frag"}}) {
        // A file that cannot be loaded counts as empty source here.
        const std::string source = Platform::Current().Resources.LoadText("shaders/" + name + ending).value_or("");
        // Desktops know no precision; there Qt defines the word `highp` away, but not this statement.
        const char* precision = QOpenGLContext::currentContext()->isOpenGLES() ? "precision highp float;\n" : "";
        // On OpenGL ES the precision statement comes before the file's text, so the file cannot
        // begin with a #version line there.
        addShaderFromSourceCode(type, (precision + source).c_str());
    }
    int location = 0;
    // Locations take effect only when linking, so this has to come before link().
    for (const char* attribute : attributes)
        bindAttributeLocation(attribute, location++);
    if (!link())
        LogError("The shader " + name + " is faulty: " + log().toStdString());
}

// Without the reset, units would keep counting up from one draw to the next.
void Shader::Use()
{
    bind();
    _units = 0;
}

void Shader::SetTexture(const char* name, GLuint texture)
{
    QOpenGLFunctions* gl = QOpenGLContext::currentContext()->functions();
    gl->glActiveTexture(GL_TEXTURE0 + _units);
    gl->glBindTexture(GL_TEXTURE_2D, texture);
    // The sampler receives the number of the unit, not the texture's id: 0 for the first texture
    // after Use, 1 for the second.
    setUniformValue(name, _units++);
}

void Shader::SetArea(const char* name, const QRectF& area)
{
    // A shader can subtract the corner and multiply by the rest to get 0 to 1 across the area,
    // without dividing. The area must not be empty.
    setUniformValue(name, float(area.x()), float(area.y()), float(1 / area.width()), float(1 / area.height()));
}
