// Mixes each pixel with its neighbours: sampleNum of them to every side, up to blurRadius pixels away.
uniform vec2 resolution;
uniform float blurRadius;
uniform float sampleNum;

void main() {
    const float most = 16.0;
    vec2 stride = blurRadius / max(sampleNum, 1.0) / resolution;
    vec4 sum = vec4(0.0);
    float weights = 0.0;
    for (float x = -most; x <= most; x += 1.0) {
        if (abs(x) > sampleNum) continue;
        for (float y = -most; y <= most; y += 1.0) {
            if (abs(y) > sampleNum) continue;
            float weight = (sampleNum + 1.0 - abs(x)) * (sampleNum + 1.0 - abs(y));
            sum += texture2D(picture, uv + vec2(x, y) * stride) * weight;
            weights += weight;
        }
    }
    gl_FragColor = sum / weights * tint;
}
