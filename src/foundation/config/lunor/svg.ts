// The brand's inline art: markup for `SvgIcon`.

export { default as Daily_Check_Last_Fast } from '../../../../web_offline/assets/lunor/Daily_Check_Last_Fast.svg?raw'
export { default as Daily_Check_Little_start } from '../../../../web_offline/assets/lunor/Daily_Check_Little_start.svg?raw'
export { default as Loading_Transparency_Logo } from '../../../../web_offline/assets/lunor/Loading_Transparency_Logo.svg?raw'
export { default as Plus_Tag_Svg } from '../../../../web_offline/assets/lunor/Plus_Tag_Svg.svg?raw'
export { default as Vavuze_Logo } from '../../../../web_offline/assets/lunor/Vavuze_Logo.svg?raw'
export { default as VIP_Tag_Svg } from '../../../../web_offline/assets/lunor/VIP_Tag_Svg.svg?raw'
