#pragma once

struct CommonSettings;

/// Brings all design data into memory: made once at start-up, before anything reads a table. Tables and
/// settings fill the globals in their features' headers (DesignData.h); only the settings of all features are
/// kept here.
class qyDataConfig {
public:
    qyDataConfig();

    static CommonSettings m_kCommonCfg;

private:
    void loadTranslate();
};
inline std::unique_ptr<qyDataConfig> g_DataConfig;
