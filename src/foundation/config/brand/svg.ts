// The brand's inline art: markup for `SvgIcon`.

export { default as Daily_Check_Last_Fast } from '#brand/Daily_Check_Last_Fast.svg?raw'
export { default as Daily_Check_Little_start } from '#brand/Daily_Check_Little_start.svg?raw'
export { default as Loading_Transparency_Logo } from '#brand/Loading_Transparency_Logo.svg?raw'
export { default as Plus_Tag_Svg } from '#brand/Plus_Tag_Svg.svg?raw'
export { default as Vavuze_Logo } from '#brand/Vavuze_Logo.svg?raw'
export { default as VIP_Tag_Svg } from '#brand/VIP_Tag_Svg.svg?raw'
