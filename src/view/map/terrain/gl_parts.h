#pragma once

#include <QOpenGLFunctions>
#include <QOpenGLShaderProgram>
#include <QOpenGLTexture>

#include <memory>

using Texture = std::unique_ptr<QOpenGLTexture>;

/// The bytes go as they are: four a pixel, red first.
Texture MakeTexture(const void* pixels, QSize size, bool hasMipMaps = false);
/// One of the folder "ground", repeated in both directions.
Texture LoadGroundTexture(std::string_view name, int largestSide);

/// A program of the folder "shaders". Its attributes are numbered in the order given.
class Shader : public QOpenGLShaderProgram {
public:
    Shader(const std::string& name, std::initializer_list<const char*> attributes);

    void Use();
    /// Takes the next free unit.
    void SetTexture(const char* name, GLuint texture);
    /// As the shaders take it: its corner, and one over its size.
    void SetArea(const char* name, const QRectF& area);

private:
    int _units = 0;
};
