#pragma once

#include <map>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "engine/draw/Texture.h"

// A fragment shader. Its GLSL source sets gl_FragColor, usually to the texture `picture` at `uv` times the colour
// `tint`. All colours are premultiplied.
class Shader : public Ref {
public:
    ~Shader() override;
    static RefPtr<Shader> create(const std::string& fragment) { return make<Shader>(fragment); }
    bool init(const std::string& fragment);
    static Shader& plain();
    static Shader& grey();

    // Set a uniform of type float or vec2.
    void set(const std::string& name, float value) { change(floats[name], value); }
    void set(const std::string& name, Vec2 value) { change(vectors[name], value); }

    // Binds the program with its uniforms, for a window of this size in points.
    void use(Size window);

private:
    template <class T> static void change(T& uniform, T value) {
        if (uniform != value) ++Texture::changes;
        uniform = value;
    }
    void build();

    std::string source;
    std::map<std::string, float> floats;
    std::map<std::string, Vec2> vectors;
    unsigned program = 0;
    int programContext = 0;  // the graphics context of the program
};
