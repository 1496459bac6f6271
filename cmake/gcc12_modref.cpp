// Why GCC gets -fno-ipa-modref. `g++-12 -std=c++20 -O2` never writes the temporary in `plus`, and this ends
// with 1. With the flag, with clang, and under the sanitizers of either it ends with 0.
struct Ink {
    double r, g, b, a;
    Ink mixed(Ink other, double share) const {
        return {r + (other.r - r) * share, g + (other.g - g) * share, b + (other.b - b) * share,
                a + (other.a - a) * share};
    }
};
struct Lacquer {
    Ink light, deep, rim, edge;
};

[[gnu::noinline]] static Lacquer lacquerOf(Lacquer lacquer, int state) {
    if (state == 1) return {lacquer.deep, lacquer.light.mixed(lacquer.deep, 0.6), lacquer.rim, lacquer.edge};
    return lacquer;
}

double painted;
[[gnu::noipa]] void fill(Ink ink) { painted += ink.a; }

[[gnu::noinline]] static void knob(int state, const Lacquer& plain) {
    const Lacquer lacquer = lacquerOf(plain, state);
    fill(lacquer.light);
    fill(lacquer.deep);
    fill(lacquer.edge);
}

void plus(int state) { knob(state, {{1, 2, 3, 1}, {4, 5, 6, 1}, {7, 8, 9, 1}, {10, 11, 12, 1}}); }

int main(int count, char**) {
    plus(count - 1);
    return painted != 3;
}
